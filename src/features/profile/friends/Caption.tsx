import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

/** A heading for a part of a page, underlined in the business colour. */
export function Caption({ text }: { text: string }) {
  const { business } = useApp();
  return (
    <View style={[styles.line, { borderColor: business.color_main_hex }]}>
      <Text role="heading" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { alignSelf: 'flex-start', marginHorizontal: 16, borderBottomWidth: 3 },
  text: { ...CommonStyles.heeboBold, fontSize: 16 },
});
