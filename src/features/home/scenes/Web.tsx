import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { WebPage } from '#/components/media/WebPage';
import { router, type SceneParams } from '#/core/router';

/** A page of the web between the application's own header and footer. */
export default function Web({ title, url, handleGetAvailableGames }: SceneParams['web']) {
  const close = () => {
    router.pop();
    handleGetAvailableGames?.();
  };
  return (
    <View style={styles.scene}>
      <Header title={title} plain onBack={null} />
      <WebPage url={url} />
      <FooterClose handleModal={close} />
    </View>
  );
}

const styles = StyleSheet.create({ scene: { flex: 1 } });
