import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBack } from '#/core/navigation/back';
import { Button } from '../Button';
import type { Option } from '../dialogs/OptionsCard';
import { type Icon, IconButton } from '../IconButton';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';

interface Props {
  icon: Icon;
  /** For screen readers. */
  label: string;
  actions: Option[];
}

/** A round button in the corner of its parent that unfolds into a few actions. */
export function ActionMenu({ icon, label, actions }: Props) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  useBack(close, isOpen);

  return (
    <>
      {isOpen && <Touchable tabIndex={-1} aria-hidden onPress={close} style={styles.backdrop} />}
      <View style={styles.menu}>
        {isOpen &&
          actions.map(action => (
            <Button
              key={action.label}
              label={action.label}
              icon={action.icon}
              kind="outline"
              onPress={() => {
                close();
                action.onPress();
              }}
            />
          ))}
        <IconButton
          icon={isOpen ? X : icon}
          label={isOpen ? 'Close' : label}
          size={28}
          color={Colors.WHITE}
          onPress={() => setOpen(!isOpen)}
          style={styles.button}
        />
      </View>
    </>
  );
}

const BUTTON = 60;

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: Colors.WHITE, opacity: 0.85 },
  menu: { position: 'absolute', right: 20, bottom: 20, alignItems: 'flex-end', gap: 12 },
  button: {
    ...CommonStyles.iosShadow,
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    backgroundColor: Colors.PRIMARY_COLOR,
  },
});
