import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import type { TieredLoyaltyLevel } from '../records';

interface Props {
  level: TieredLoyaltyLevel;
  onClose: () => void;
}

/** The full description of a level. */
export function CampaignDetailsModal({ level: { id, name, description }, onClose }: Props) {
  return (
    <ModalCard visible onClose={onClose} label={name} width={0.85}>
      <Text style={styles.level}>{`LEVEL ${id}`}</Text>
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      <Text style={styles.description}>{description}</Text>
      <Button label="CLOSE" kind="primary" onPress={onClose} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  level: { ...CommonStyles.heeboBold, fontSize: 12, letterSpacing: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 20, textAlign: 'center' },
  description: { marginVertical: 14, fontSize: 14, lineHeight: 21, textAlign: 'center' },
});
