import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { Dialog } from '#/components/dialogs/Dialog';
import { IconButton } from '#/components/IconButton';
import { Logo } from '#/components/Logo';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { useFrame } from '#/components/layout/useFrame';
import { PageTurns } from '#/components/media/PageTurns';
import { RemoteImage } from '#/components/media/RemoteImage';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { storage } from '#/core/storage/storage';
import { appFunctions } from '#/core/user/app';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import { hasHardwareKeyboard } from '#/device/keyboard';
import { PermissionNotice } from './PermissionNotice';
import { mauritianSlides, namibianSlides, type Slide } from './slides';
import { takeLocation } from './takeLocation';

/** Shown once per device: slides about the app, then a notice about the permissions. */
export function Intro() {
  const [isDone, setDone] = useState(false);

  const endSlides = () => {
    setDone(true);
    storage.write('firstLaunch', false);
  };
  const endNotice = async () => {
    await appFunctions.updateAppSlider(false);
    takeLocation();
  };

  return isDone ? (
    <PermissionNotice onClose={endNotice} />
  ) : (
    <Layer>
      <Slides onClose={endSlides} />
    </Layer>
  );
}

function Slides({ onClose }: { onClose: () => void }) {
  const app = useApp();
  const { width, height } = useFrame();
  const { top, bottom } = useSafeAreaInsets();
  const opacity = useEntrance();
  const [page, setPage] = useState(0);
  const scroller = useRef<ScrollView>(null);
  // At least 80 points, so that the dots stay above the button in low windows.
  const foot = Math.max(height * 0.11, 80);
  const slides = isInMauritius(app) ? mauritianSlides : namibianSlides;
  return (
    <Dialog onClose={onClose} label="Introduction" style={[styles.backdrop, { opacity }]}>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        contentContainerStyle={styles.pages}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {slides.map(slide => (
          <View
            key={slide.key}
            style={[styles.page, { width, paddingTop: top + 60, paddingBottom: foot + 32 }]}
          >
            {'picture' in slide ? (
              <View style={styles.picture}>
                <RemoteImage source={slide.picture} label={slide.label} />
              </View>
            ) : (
              <SlideCard slide={slide} color={app.business.color_main_hex} />
            )}
          </View>
        ))}
      </ScrollView>
      {hasHardwareKeyboard && (
        <PageTurns
          current={page}
          count={slides.length}
          onTurn={next => scroller.current?.scrollTo({ x: next * width, animated: false })}
        />
      )}
      <View style={[styles.dots, { bottom: foot + bottom }]}>
        {slides.map(({ key }, index) => (
          <View key={key} style={[styles.dot, index === page && styles.active]} />
        ))}
      </View>
      <IconButton
        icon={X}
        label="Close"
        size={32}
        color={Colors.WHITE}
        onPress={onClose}
        style={[styles.close, { top: top + 8 }]}
      />
      <Button
        label="Don't Show Again"
        kind="primary"
        onPress={onClose}
        style={[styles.end, { bottom: bottom + 20, width: width * 0.65 }]}
      />
    </Dialog>
  );
}

function SlideCard({ slide, color }: { slide: Slide; color: string }) {
  const { image: First, image2: Second, title, text } = slide;
  const icon = { size: 80, strokeWidth: 1.5, color };
  return (
    <View style={styles.card}>
      <View style={styles.icons}>
        {First ? <First {...icon} /> : <Logo name="orvan" width={140} height={140} />}
        {Second && <Second {...icon} />}
      </View>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: '#000000cc' },
  pages: { height: '100%' },
  page: { height: '100%', paddingHorizontal: 24 },
  card: {
    flex: 1,
    borderRadius: 10,
    padding: 20,
    gap: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  picture: { flex: 1, borderRadius: 10, overflow: 'hidden' },
  icons: { flexDirection: 'row', gap: 20 },
  title: { ...CommonStyles.dimboRegular, fontSize: 30, textAlign: 'center' },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
  dots: { position: 'absolute', alignSelf: 'center', flexDirection: 'row', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#ffffff66' },
  active: { backgroundColor: Colors.WHITE },
  close: { position: 'absolute', right: 12 },
  end: { position: 'absolute', alignSelf: 'center' },
});
