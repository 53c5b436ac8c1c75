import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { coverIndex } from '#/core/platform/mediaItem';
import { openBusiness } from '../BusinessCard';
import { BusinessFacts } from '../BusinessFacts';
import type { DirectoryBusiness } from '../records';

interface Props {
  business: DirectoryBusiness;
  onRoute: () => void;
  onClose: () => void;
}

/** The dialog for a marker: opens the page of the business, or shows the route to it. */
export function BusinessPopUp({ business, onRoute, onClose }: Props) {
  const { name, slider_images, image_logo_name, velmo_tags, address_street } = business;
  const view = () => {
    onClose();
    openBusiness(business);
  };
  return (
    <ModalCard visible label={name} width={0.9} onClose={onClose}>
      <View style={styles.content}>
        <Picture
          source={slider_images[coverIndex(slider_images)]?.file_name}
          transformation="w_auto,q_auto"
          subject="listing"
          style={styles.cover}
        />
        <IconButton icon={X} label="Close" onPress={onClose} style={styles.close} />
        <View style={styles.heading}>
          <Picture
            source={image_logo_name}
            transformation="c_fill,h_100,w_100"
            subject="business"
            round={60}
            style={styles.logo}
          />
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
        </View>
        <BusinessFacts tags={velmo_tags} address={address_street || 'No locations'} />
        <View style={styles.buttons}>
          <Button label="View" kind="primary" onPress={view} style={styles.button} />
          <Button label="Get Direction" kind="primary" onPress={onRoute} style={styles.button} />
        </View>
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { alignSelf: 'stretch', gap: 8 },
  // Negative margins, so that the picture covers the padding of the card.
  cover: {
    height: 190,
    marginTop: -16,
    marginHorizontal: -16,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
  },
  close: { position: 'absolute', top: -8, right: -8, borderRadius: 22, backgroundColor: Colors.WHITE },
  heading: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, marginTop: -38 },
  logo: { borderWidth: 2, borderColor: Colors.WHITE, backgroundColor: Colors.GREY_1 },
  name: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 16, lineHeight: 26 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 8 },
  button: { flex: 1 },
});
