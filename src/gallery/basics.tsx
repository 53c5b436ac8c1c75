import Search from 'lucide-react-native/icons/search';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { Button } from '#/components/Button';
import { CreditCard } from '#/components/CreditCard';
import { CheckRow } from '#/components/fields/CheckRow';
import { Switch } from '#/components/fields/Switch';
import { SwitchRow } from '#/components/fields/SwitchRow';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { IconButton } from '#/components/IconButton';
import { Logo } from '#/components/Logo';
import { ButtonRow } from '#/components/layout/ButtonRow';
import { FooterButton } from '#/components/layout/FooterButton';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { UnsentPhoto } from '#/components/media/UnsentPhoto';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Column, ignore, LONG_NAME, Row, type Samples } from './Phone';

const weights = [
  'heeboLight',
  'heeboRegular',
  'heeboMedium',
  'heeboBold',
  'robotoThin',
  'robotoLight',
  'robotoMedium',
  'robotoBold',
] as const;

const styles = StyleSheet.create({
  large: { fontSize: 26 },
  dark: { padding: 8, backgroundColor: Colors.PRIMARY_COLOR },
  onDark: { color: Colors.WHITE },
  footer: { paddingTop: 16 },
});

export default {
  Headers: (
    <View>
      <Header title="QR Scanner" />
      <Header title="Share" onBack={null} />
      <Header title="Become a Premium Velmo" plain />
      <Header title={LONG_NAME} action={<IconButton icon={Search} label="Search" onPress={ignore} />} />
    </View>
  ),
  Buttons: (
    <Column>
      <Button label="FILLED" onPress={ignore} />
      <Button label="OUTLINE" kind="outline" onPress={ignore} />
      <Button label="PRIMARY" kind="primary" onPress={ignore} />
      <Button label="ACCENT" kind="accent" onPress={ignore} icon={icons.premium} />
      <Button label="PLAIN" kind="plain" onPress={ignore} />
      <Button label="SMALL" kind="outline" small onPress={ignore} />
      <Button label="BUSY" busy onPress={ignore} />
      <Button label="DISABLED" disabled onPress={ignore} />
      <Button label={LONG_NAME} onPress={ignore} />
      <ButtonRow
        buttons={[
          { label: 'CANCEL', kind: 'outline', onPress: ignore },
          { label: 'DELETE FOR GOOD', color: Colors.ERROR, onPress: ignore },
        ]}
      />
    </Column>
  ),
  Texts: (
    <Column>
      <Text>{LONG_NAME}</Text>
      {weights.map(weight => (
        <Text key={weight} style={CommonStyles[weight]}>
          {weight}
        </Text>
      ))}
      <Text style={[CommonStyles.dimboRegular, styles.large]}>DIMBO</Text>
      <TextField label="NAME" placeholder="Placeholder" />
      <TextField label={LONG_NAME} defaultValue={LONG_NAME} />
      <TextField label="AMOUNT" problem="Please enter amount" />
      <Unsaved form={{ isChanged: true, clear: ignore }} />
      <UnsentPhoto onRetry={ignore} onRemove={ignore} />
    </Column>
  ),
  Icons: (
    <Row>
      {Object.entries(icons).map(([name, Icon]) => (
        <Icon key={name} size={32} color={Colors.PRIMARY_COLOR} />
      ))}
    </Row>
  ),
  Logos: (
    <Row>
      {(['quenzo', 'orvan', 'velmo'] as const).map(name => (
        <View key={name} style={styles.dark}>
          <Logo name={name} width={60} height={60} />
        </View>
      ))}
    </Row>
  ),
  Pictures: (
    <Row>
      <Picture source="people-selma" transformation="c_fill,h_180,w_180" label="Selma" round={64} />
      <Picture source="data:," fallback={<Text>Failed</Text>} round={64} />
      {(['profile', 'business', 'group', 'listing'] as const).map(subject => (
        <Picture key={subject} subject={subject} round={64} />
      ))}
    </Row>
  ),
  'Card faces': (
    <Row>
      {[0, 1, 2, 3, null].map(type => (
        <CreditCard key={type} type={type} />
      ))}
      <CreditCard width={300}>
        <Text numberOfLines={1} style={styles.onDark}>
          {LONG_NAME}
        </Text>
      </CreditCard>
    </Row>
  ),
  Switches: (
    <Row>
      <Switch label="On" value onChange={ignore} />
      <Switch label="On, with a colour" value onChange={ignore} color={Colors.ACCENT_DARK} />
      <Switch label="Off" value={false} onChange={ignore} />
    </Row>
  ),
  'Switches and check boxes with a text': (
    <Column>
      <SwitchRow label="Is this a Business Card?" value={false} onChange={ignore} />
      <SwitchRow label={LONG_NAME} value onChange={ignore} />
      <CheckRow label="Plus 1" isChecked onChange={ignore}>
        <Text>{LONG_NAME}</Text>
      </CheckRow>
    </Column>
  ),
  'Footer buttons': (
    <Column>
      <FooterButton label="CONTINUE TO CHECKOUT" onPress={ignore} />
      <FooterButton label="CONTINUE TO CHECKOUT" disabled onPress={ignore} />
      <FooterButton label={LONG_NAME} onPress={ignore} />
    </Column>
  ),
  'Closing footer': (
    <View style={styles.footer}>
      <FooterClose handleModal={ignore} />
    </View>
  ),
} satisfies Samples;
