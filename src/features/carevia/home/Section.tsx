import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

interface SectionProps {
  title: string;
  action?: ReactNode;
  children?: ReactNode;
}

export const Section = ({ title, action, children }: SectionProps) => (
  <View>
    <View style={styles.head}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {action}
    </View>
    {children}
  </View>
);

interface Entry {
  label: string;
  icon: Icon;
  open: () => void;
}

/** The menu of a dashboard. */
export function Menu({ entries }: { entries: Entry[] }) {
  const { color_main_hex } = useApp().business;
  return (
    <Section title="Menu">
      <View style={styles.menu}>
        {entries.map(({ label, icon: Drawing, open }) => (
          <Touchable key={label} onPress={open} style={styles.entry}>
            <Drawing size={30} color={color_main_hex} />
            <Text style={styles.label}>{label}</Text>
          </Touchable>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  head: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
    paddingHorizontal: 16,
  },
  title: { ...CommonStyles.heeboBold, flexShrink: 1, fontSize: 17 },
  menu: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16 },
  entry: {
    ...CommonStyles.iosShadow,
    // Three entries fit side by side on the smallest phones.
    flexGrow: 1,
    minWidth: 84,
    maxWidth: 110,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 12,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  label: { fontSize: 13, lineHeight: 18 },
});
