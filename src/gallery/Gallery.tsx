import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { AppProvider } from '#/app/AppProvider';
import { TapShield } from '#/app/TapShield';
import '#/app/fonts';
import { configureStore } from '#/app/store';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { goBack } from '#/core/navigation/back';
import { listenForBack } from '#/core/navigation/backEvents';
import type { Samples } from './Phone';

/** Each file in this folder whose name starts with a small letter is a group. */
const files = require.context('.', false, /^\.\/[a-z]\w*\.tsx$/, 'lazy');
const groups = files.keys().map(file => file.slice(2, -4));

/** Every shared component in its states, one page for each group, for a browser at "/gallery". */
export default function Gallery() {
  const [store] = useState(() => configureStore());
  useEffect(() => listenForBack(goBack), []);
  const group = globalThis.location.pathname.split('/')[2];
  return (
    <SafeAreaProvider>
      <Provider store={store}>
        <AppProvider>
          <ScrollView style={styles.ground} contentContainerStyle={styles.page}>
            <View role="navigation" style={styles.groups}>
              {groups.map(name => (
                <Text
                  key={name}
                  {...{ href: `/gallery/${name}` }}
                  style={[styles.link, name === group && styles.current]}
                >
                  {name}
                </Text>
              ))}
            </View>
            {group && <Group name={group} />}
          </ScrollView>
        </AppProvider>
        <TapShield />
      </Provider>
    </SafeAreaProvider>
  );
}

function Group({ name }: { name: string }) {
  const [samples, setSamples] = useState<Samples>({});
  useEffect(() => {
    files<Promise<{ default: Samples }>>(`./${name}.tsx`).then(group => setSamples(group.default));
  }, [name]);
  return Object.entries(samples).map(([title, sample]) => (
    <View key={title} role="region" aria-label={title} style={styles.sample}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {sample}
    </View>
  ));
}

const styles = StyleSheet.create({
  ground: { backgroundColor: Colors.WHITE },
  page: { alignItems: 'center', gap: 24, paddingVertical: 16 },
  groups: { flexDirection: 'row', flexWrap: 'wrap', gap: 14, paddingHorizontal: 16 },
  link: { ...CommonStyles.heeboMedium, color: Colors.PRIMARY_COLOR },
  current: { textDecorationLine: 'underline' },
  sample: { width: '100%', maxWidth: 390, gap: 8 },
  title: { ...CommonStyles.heeboBold, paddingHorizontal: 16, color: Colors.GREY_2 },
});
