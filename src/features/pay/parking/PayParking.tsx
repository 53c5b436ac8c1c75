import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import type { ParkingLocation } from '../records';
import { getParkingLocations } from '../slices/pay';
import { ParkingCard } from './ParkingCard';
import { TicketEntry } from './TicketEntry';

/** Lets the user choose a car park, then enter the ticket. */
export function PayParking({ businessId }: { businessId: number | string }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [location, setLocation] = useState<ParkingLocation | null>(null);
  const pager = usePager(1, () => dispatch(getParkingLocations(businessId, token)), businessId);

  if (location) return <TicketEntry location={location} onLeave={() => setLocation(null)} />;
  return (
    <View style={styles.content}>
      <Text style={styles.heading}>Tap to choose a location</Text>
      <PagedList
        pager={pager}
        empty="No parking locations found"
        contentStyle={styles.list}
        renderRow={row => <ParkingCard location={row} onPress={() => setLocation(row)} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  heading: { ...CommonStyles.heeboMedium, padding: 16, fontSize: 17, textAlign: 'center' },
  list: { paddingHorizontal: 16 },
});
