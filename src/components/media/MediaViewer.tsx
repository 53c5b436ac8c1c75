import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { FlatList, type LayoutRectangle, Platform, StyleSheet, View, type ViewToken } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalScreen } from '../dialogs/ModalScreen';
import { type Icon, IconButton } from '../IconButton';
import { Colors } from '../theme';
import { AudioPlayer } from './AudioPlayer';
import { Picture } from './Picture';
import { VideoPlayer } from './VideoPlayer';
import { Zoomable } from './Zoomable';

export interface ViewerMedia {
  type: 'IMAGE' | 'VIDEO' | 'AUDIO';
  /** The address of a video or a voice note; of a picture also its name on the delivery network. */
  source: string;
}

interface Props {
  visible: boolean;
  onClose: () => void;
  media: ViewerMedia[];
  /** The position of what is seen first. */
  start?: number;
  /** A video plays as soon as it is seen. */
  isPlaying?: boolean;
}

/** Pictures, videos and voice notes over the full screen, one to a page. Pictures can be enlarged. */
export function MediaViewer({ visible, onClose, ...pages }: Props) {
  const [layout, setLayout] = useState<LayoutRectangle>();
  return (
    <ModalScreen visible={visible} onClose={onClose} label="Gallery" background={Colors.BLACK}>
      <View style={styles.pages} onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)}>
        {layout && <Pages {...pages} {...layout} />}
      </View>
      <Close onPress={onClose} />
    </ModalScreen>
  );
}

/** Only in the viewer itself the room at the device's edges is known. */
function Close({ onPress }: { onPress: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <IconButton
      icon={X}
      label="Close"
      size={32}
      color={Colors.WHITE}
      onPress={onPress}
      style={[styles.close, { top: top + 4 }]}
    />
  );
}

type PagesProps = Pick<Props, 'media' | 'start' | 'isPlaying'> & Pick<LayoutRectangle, 'width' | 'height'>;

function Pages({ media, start = 0, isPlaying = false, width, height }: PagesProps) {
  const list = useRef<FlatList>(null);
  const [current, setCurrent] = useState(start);
  const [isZoomed, setZoomed] = useState(false);
  const [follow] = useState(() => ({ viewableItems: [page] }: { viewableItems: ViewToken[] }) => {
    if (page?.index != null) setCurrent(page.index);
  });
  /** In browsers, where a mouse can't push a page aside. */
  const turn = (icon: Icon, label: string, index: number) =>
    media[index] && (
      <IconButton
        icon={icon}
        label={label}
        size={32}
        color={Colors.WHITE}
        onPress={() => list.current?.scrollToIndex({ index, animated: false })}
        style={[styles.turn, index < current ? styles.previous : styles.next]}
      />
    );
  return (
    <>
      <FlatList
        ref={list}
        horizontal
        pagingEnabled
        scrollEnabled={!isZoomed}
        showsHorizontalScrollIndicator={false}
        data={media}
        extraData={current}
        keyExtractor={(_, index) => String(index)}
        initialScrollIndex={start}
        getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
        windowSize={3}
        viewabilityConfig={seenByHalf}
        onViewableItemsChanged={follow}
        renderItem={({ item: { type, source }, index }) => (
          <View style={[styles.page, { width, height }]}>
            {type === 'VIDEO' && (
              <VideoPlayer uri={source} isInView={index === current} startsAtOnce={isPlaying} />
            )}
            {type === 'AUDIO' && (
              <View style={styles.voice}>
                <AudioPlayer audioSource={source} />
              </View>
            )}
            {type === 'IMAGE' && (
              <Zoomable width={width} height={height} onZoom={setZoomed}>
                <Picture
                  source={source}
                  transformation="w_auto,q_auto"
                  label="Picture"
                  fit="contain"
                  subject="listing"
                  style={[styles.picture, { width: width - 60, height }]}
                />
              </Zoomable>
            )}
          </View>
        )}
      />
      {Platform.OS === 'web' && !isZoomed && (
        <>
          {turn(ChevronLeft, 'Previous', current - 1)}
          {turn(ChevronRight, 'Next', current + 1)}
        </>
      )}
    </>
  );
}

const seenByHalf = { itemVisiblePercentThreshold: 51 };

const styles = StyleSheet.create({
  pages: { flex: 1 },
  page: { alignItems: 'center', justifyContent: 'center' },
  picture: { alignSelf: 'center', backgroundColor: Colors.BLACK },
  voice: { minWidth: 190, minHeight: 45, borderRadius: 10, backgroundColor: Colors.WHITE },
  close: { position: 'absolute', left: 4 },
  turn: {
    position: 'absolute',
    top: '50%',
    marginTop: -22,
    borderRadius: 22,
    backgroundColor: Colors.BACKDROP,
  },
  previous: { left: 4 },
  next: { right: 4 },
});
