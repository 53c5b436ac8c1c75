import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { tagText } from './business';
import type { BusinessTag } from './records';

interface Props {
  /** Undefined if the tags couldn't be loaded. */
  tags?: BusinessTag[];
  address: string;
  /** The maximum number of lines per text. Unlimited by default. */
  lines?: number;
}

/** The tags and the address of a business. */
export const BusinessFacts = ({ tags, address, lines }: Props) => (
  <>
    {tags && <Fact icon={icons.tags} text={tagText(tags)} lines={lines} />}
    <Fact icon={icons.directions} text={address} lines={lines} />
  </>
);

const Fact = ({ icon: Picture, text, lines }: { icon: Icon; text: string; lines?: number }) => (
  <View style={styles.fact}>
    <Picture size={14} color={Colors.BLACK} />
    <Text numberOfLines={lines} style={styles.text}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1, fontSize: 12, lineHeight: 17, color: '#5F5F5D' },
});
