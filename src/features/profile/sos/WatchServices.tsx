import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { useApp } from '#/core/user/appContext';
import type { SosService } from '../records';
import { useWatchServices } from './useWatchServices';

export function WatchServices({ search }: { search: string }) {
  const { pager, toggle } = useWatchServices(search);
  return (
    <PagedList
      pager={pager}
      empty="No sos service found"
      contentStyle={styles.list}
      renderRow={service => <ServiceRow service={service} onToggle={toggle} />}
    />
  );
}

interface RowProps {
  service: SosService;
  onToggle: (service: SosService) => Promise<void>;
}

function ServiceRow({ service, onToggle }: RowProps) {
  const { name, image_name, active, subscribed } = service;
  const color = useApp().business.color_main_hex;
  const [toggle, isUnderWay] = useSubmit(() => onToggle(service), `watch ${service.id}`);
  const state = active === 1 ? 'Active' : 'Inactive';
  const offer = `Tap to ${subscribed ? 'Disconnect' : 'Connect'}`;
  return (
    <Touchable
      aria-label={`${name}, ${state}, ${offer}`}
      aria-busy={isUnderWay}
      onPress={toggle}
      style={[styles.card, { borderColor: color }]}
    >
      <View style={styles.service}>
        <Picture source={image_name} transformation="w_auto,q_auto" subject="business" round={50} />
        <Text style={styles.name}>{name}</Text>
        <View style={[styles.dot, active === 1 && styles.active]} />
        <Text style={styles.state}>{state}</Text>
      </View>
      <View style={[styles.strip, { borderColor: color }, subscribed && { backgroundColor: color }]}>
        <Text
          style={[styles.offer, { color: subscribed ? Colors.WHITE : color }, isUnderWay && styles.paler]}
        >
          {offer}
        </Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16 },
  card: {
    marginTop: 12,
    borderWidth: 1,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  service: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  name: { ...CommonStyles.heeboMedium, flex: 1, marginLeft: 4, fontSize: 15, lineHeight: 21 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '#FF0000' },
  active: { backgroundColor: '#00FF2B' },
  state: { fontSize: 13 },
  strip: { minHeight: 32, borderTopWidth: 1, alignItems: 'center', justifyContent: 'center' },
  offer: { ...CommonStyles.heeboMedium, fontSize: 14 },
  paler: { opacity: 0.5 },
});
