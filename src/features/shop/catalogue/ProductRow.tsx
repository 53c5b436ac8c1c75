import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { FoldedText } from '#/components/FoldedText';
import { Picture } from '#/components/media/Picture';
import { TapArea } from '#/components/TapArea';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { coverIndex, isVideo, pictureOf } from '#/core/platform/mediaItem';
import { usePrice } from '#/core/user/usePrice';
import type { CatalogueProduct } from '../records';

interface Props {
  product: CatalogueProduct;
  /** The quantity in the cart. */
  quantity: number;
  /** Opens the order dialog. */
  onOpen: () => void;
  onAdd: () => void;
  /** Shows its pictures and videos. */
  onView: () => void;
}

/** One product of the catalogue. */
export function ProductRow({ product, quantity, onOpen, onAdd, onView }: Props) {
  const price = usePrice();
  const { name, amount, description, is_feature, additional_options } = product;
  return (
    <View role="listitem" aria-label={name}>
      <TapArea onPress={onOpen} style={styles.row}>
        <Cover product={product} onView={onView} />
        <View style={styles.texts}>
          <Touchable onPress={onOpen} style={styles.name}>
            <Text style={styles.title}>{name}</Text>
            <Text style={styles.price}>{price(amount)}</Text>
          </Touchable>
          {description !== '' && <FoldedText text={description} lines={2} size={13} />}
        </View>
        <View style={styles.end}>
          {!additional_options && quantity > 0 && (
            <Text aria-label={`${quantity} in your cart`} style={styles.badge}>
              {quantity}
            </Text>
          )}
          <Button label="ADD" aria-label={`Add ${name}`} kind="primary" icon={Plus} small onPress={onAdd} />
        </View>
        {is_feature === 1 && (
          <View style={styles.featured}>
            <icons.featured size={14} color={Colors.BLACK} />
            <Text style={styles.featuredText}>Featured</Text>
          </View>
        )}
      </TapArea>
    </View>
  );
}

function Cover({ product: { name, media }, onView }: Pick<Props, 'product' | 'onView'>) {
  const cover = media[coverIndex(media)];
  if (!cover) return <Picture subject="listing" style={styles.cover} />;
  return (
    <Touchable aria-label={`Pictures of ${name}`} onPress={onView}>
      <Picture source={pictureOf(cover, 'c_fill,h_200,w_200')} subject="listing" style={styles.cover} />
      {isVideo(cover) && (
        <View style={styles.play}>
          <icons.videoPlay size={26} color={Colors.WHITE} />
        </View>
      )}
    </Touchable>
  );
}

const COVER = 92;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  cover: { width: COVER, height: COVER, borderRadius: 10 },
  play: { position: 'absolute', right: 4, bottom: 4 },
  texts: { flex: 1 },
  name: { minHeight: 44 },
  title: { ...CommonStyles.heeboMedium, fontSize: 15, lineHeight: 20 },
  price: { fontSize: 14, lineHeight: 20, color: Colors.GREY_3 },
  end: { alignItems: 'flex-end', justifyContent: 'flex-end', gap: 8 },
  badge: {
    ...CommonStyles.heeboBold,
    minWidth: 26,
    height: 26,
    paddingHorizontal: 6,
    borderRadius: 13,
    overflow: 'hidden',
    lineHeight: 26,
    fontSize: 13,
    textAlign: 'center',
    backgroundColor: Colors.ACCENT,
  },
  // The label covers a part of the picture, and lets taps through to it.
  featured: {
    pointerEvents: 'none',
    position: 'absolute',
    top: 18,
    left: 22,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: Colors.ACCENT,
  },
  featuredText: { ...CommonStyles.heeboMedium, fontSize: 11 },
});
