import Bath from 'lucide-react-native/icons/bath';
import BedDouble from 'lucide-react-native/icons/bed-double';
import Cog from 'lucide-react-native/icons/cog';
import Fuel from 'lucide-react-native/icons/fuel';
import Warehouse from 'lucide-react-native/icons/warehouse';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { type Fact, factsOf } from './listing';
import type { MarketplaceListing } from './records';

export const factPictures: { [Name in Fact]?: Icon } = {
  Transmission: Cog,
  Fuel,
  Bedrooms: BedDouble,
  Garages: Warehouse,
  Bathrooms: Bath,
};

interface Props {
  listing: MarketplaceListing;
  color: string;
  background: string;
  style?: StyleProp<ViewStyle>;
}

/** The three most important facts about a car or a property, in circles. */
export function Facts({ listing, color, background, style }: Props) {
  const facts = factsOf(listing);
  if (!facts.length) return null;
  return (
    <View style={[styles.facts, style]}>
      {facts.map(([fact, text]) => {
        const Picture = factPictures[fact];
        return (
          <View
            key={fact}
            role="img"
            aria-label={`${fact}: ${text}`}
            style={[styles.circle, { backgroundColor: background }]}
          >
            {Picture && <Picture size={16} color={color} />}
            <Text numberOfLines={1} style={[styles.text, { color }]}>
              {text}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 4 },
  circle: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  text: { ...CommonStyles.heeboBold, fontSize: 11, lineHeight: 14 },
});
