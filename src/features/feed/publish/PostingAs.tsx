import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { IconButton } from '#/components/IconButton';
import { ListRow } from '#/components/lists/ListRow';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import type { FeedBusiness } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';

interface Props {
  /** Null if the user posts under their own name. */
  business: FeedBusiness | null;
  onChange: (business: FeedBusiness | null) => void;
}

const byName = (one: FeedBusiness, other: FeedBusiness) =>
  one.name < other.name ? -1 : Number(one.name > other.name);

/** Shows and changes the author of a post or listing: the user, or a business that the user may post for. */
export function PostingAs({ business, onChange }: Props) {
  const { account, business: branding } = useApp();
  const [isOpen, setOpen] = useState(false);
  const businesses = [...(account?.feed_businesses ?? [])].sort(byName);
  const ownName = [account?.name, account?.last_name].filter(Boolean).join(' ');
  const name = business?.name ?? ownName;
  const close = () => setOpen(false);
  const choose = (chosen: FeedBusiness | null) => {
    onChange(chosen);
    close();
  };

  const row = (
    <>
      <Poster
        image={business ? business.image_logo_name : account?.image_name}
        isBusiness={business !== null}
      />
      <View style={styles.texts}>
        <Text style={styles.caption}>YOU'RE POSTING AS</Text>
        <Text style={styles.name}>{name}</Text>
      </View>
    </>
  );
  if (!businesses.length) return <View style={styles.row}>{row}</View>;
  return (
    <>
      <Touchable
        aria-label={`You're posting as ${name}. Change`}
        onPress={() => setOpen(true)}
        style={styles.row}
      >
        {row}
        <Text style={[styles.change, { color: branding.color_main_hex }]}>CHANGE</Text>
      </Touchable>
      <ModalCard visible={isOpen} onClose={close} label="Select an option" width={0.8}>
        <View style={styles.head}>
          <Text style={styles.heading}>Select an option</Text>
          <IconButton icon={X} label="Close" onPress={close} />
        </View>
        <View role="radiogroup" style={styles.options}>
          {[null, ...businesses].map(option => (
            <ListRow
              key={option?.id ?? 'user'}
              role="radio"
              aria-checked={option?.id === business?.id}
              title={option?.name ?? ownName}
              start={
                <Poster
                  image={option ? option.image_logo_name : account?.image_name}
                  isBusiness={option !== null}
                />
              }
              onPress={() => choose(option)}
            />
          ))}
        </View>
      </ModalCard>
    </>
  );
}

const Poster = ({ image, isBusiness }: { image?: string | null; isBusiness: boolean }) => (
  <Picture
    source={image}
    transformation="c_fill,h_180,w_180"
    extension=".png"
    subject={isBusiness ? 'business' : 'profile'}
    round={50}
    style={styles.picture}
  />
);

const styles = StyleSheet.create({
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { backgroundColor: Colors.GROUND },
  texts: { flex: 1 },
  caption: { ...CommonStyles.heeboBold, fontSize: 12 },
  name: { fontSize: 16 },
  change: { ...CommonStyles.heeboMedium, fontSize: 13 },
  head: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
  heading: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 17 },
  options: { alignSelf: 'stretch' },
});
