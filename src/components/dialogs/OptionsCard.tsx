import { StyleSheet, View } from 'react-native';
import { useApp } from '#/core/user/appContext';
import type { Icon } from '../IconButton';
import { ButtonRow } from '../layout/ButtonRow';
import { Layer } from '../layout/Layers';
import { Text } from '../Text';
import { Tile } from '../Tile';
import { CommonStyles } from '../theme';
import { SpinnerOverlay } from '../waiting/SpinnerOverlay';
import { ModalCard } from './ModalCard';

export interface Option {
  label: string;
  icon: Icon;
  onPress: () => void;
}

interface Props {
  title: string;
  options: Option[];
  columns?: number;
  /** The action of the chosen option is still running: a spinner covers the card. */
  busy?: boolean;
  onClose: () => void;
}

/** Lets the user choose one of a few options. */
export function OptionsCard({ title, options, columns = 2, busy = false, onClose }: Props) {
  const { business } = useApp();
  return (
    <>
      <ModalCard visible onClose={onClose} label={title} width={0.82}>
        <Text style={styles.title}>{title}</Text>
        <View style={styles.options}>
          {options.map(({ label, icon, onPress }) => (
            <Tile
              key={label}
              item={{ name: label, background: business.color_main_hex }}
              icon={icon}
              width={`${Math.floor(100 / columns)}%`}
              diameter={60}
              onPress={onPress}
            />
          ))}
        </View>
        <ButtonRow buttons={[{ label: 'CLOSE', onPress: onClose }]} />
      </ModalCard>
      {busy && (
        <Layer>
          <SpinnerOverlay loadingStatus />
        </Layer>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboMedium, fontSize: 17 },
  options: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', rowGap: 6, marginTop: 20 },
});
