import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RadioMark } from '#/components/fields/RadioMark';
import { Stepper } from '#/components/fields/Stepper';
import { SwitchRow } from '#/components/fields/SwitchRow';
import { TickMark } from '#/components/fields/TickMark';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { usePrice } from '#/core/user/usePrice';
import type { ProductModifier, ProductVariant } from '../records';
import { choose, count, countOf, isChosen, isSwitchedOn, isTicked, type Order, tick, toggle } from './order';

interface Props<Group> {
  group: Group;
  order: Order;
  /** `counted` is a count that the user has just changed, and that may be beyond the limits. */
  onChange: (order: Order, counted?: number) => void;
}

function Section({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={name} style={styles.section}>
      <Text role="heading" style={styles.heading}>
        {name}
      </Text>
      {children}
    </View>
  );
}

/** A choice between options, or a switch for an addition to the product. */
export function Variant({ group, order, onChange }: Props<ProductVariant>) {
  const price = usePrice();
  const { name, type, options } = group;
  if (type === 'TOGGLE')
    return (
      <View style={styles.single}>
        <SwitchRow
          label={name}
          value={isSwitchedOn(order, group)}
          disabled={!options.length}
          onChange={() => onChange(toggle(order, group))}
        >
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.price}>{price(options[0]?.price)}</Text>
        </SwitchRow>
      </View>
    );
  return (
    <Section name={name}>
      {type === 'RADIO' &&
        options.map(option => {
          const isOn = isChosen(order, group, option);
          return (
            <ListRow
              key={option.id}
              role="radio"
              aria-checked={isOn}
              title={option.name}
              end={
                <>
                  <Text style={styles.price}>{price(option.price)}</Text>
                  <RadioMark isOn={isOn} />
                </>
              }
              onPress={() => onChange(choose(order, group, option))}
            />
          );
        })}
    </Section>
  );
}

/** Extras, each with a counter or a checkbox. */
export function Modifier({ group, order, onChange }: Props<ProductModifier>) {
  const price = usePrice();
  const { name, type, options } = group;
  return (
    <Section name={name}>
      {options.map(option => {
        if (type === 'STEPPER')
          return (
            <ListRow
              key={option.id}
              title={option.name}
              detail={price(option.price)}
              end={
                <Stepper
                  label={option.name}
                  count={countOf(order, group, option)}
                  onChange={counted => onChange(count(order, group, option, counted), counted)}
                />
              }
            />
          );
        if (type !== 'CHECKBOX') return null;
        const isOn = isTicked(order, group, option);
        return (
          <ListRow
            key={option.id}
            role="checkbox"
            aria-checked={isOn}
            title={option.name}
            end={
              <>
                <Text style={styles.price}>{price(option.price)}</Text>
                <TickMark isOn={isOn} />
              </>
            }
            onPress={() => onChange(tick(order, group, option))}
          />
        );
      })}
    </Section>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 16 },
  heading: { ...CommonStyles.heeboBold, paddingHorizontal: 16, paddingVertical: 6, fontSize: 16 },
  single: { paddingTop: 12, paddingHorizontal: 16 },
  name: { ...CommonStyles.heeboBold, flex: 1, fontSize: 16 },
  price: { fontSize: 14, color: Colors.GREY_3 },
});
