import { useRef, useState } from 'react';
import { FlatList, Platform, StyleSheet, View, type ViewToken } from 'react-native';
import { Colors } from '../theme';
import { AudioPlayer } from './AudioPlayer';
import type { ViewerPages } from './MediaViewer';
import { PageTurns } from './PageTurns';
import { Picture } from './Picture';
import { VideoPlayer } from './VideoPlayer';
import { Zoomable } from './Zoomable';

interface Props extends ViewerPages {
  width: number;
  height: number;
}

/** Pages with one picture, video or voice note each. Pictures can be zoomed. */
export function MediaPages({ media, start = 0, isPlaying = false, width, height }: Props) {
  const list = useRef<FlatList>(null);
  const [current, setCurrent] = useState(start);
  const [isZoomed, setZoomed] = useState(false);
  // Always the same function: in browsers `FlatList` throws if `onViewableItemsChanged` changes.
  const [follow] = useState(() => ({ viewableItems: [page] }: { viewableItems: ViewToken[] }) => {
    if (page?.index != null) setCurrent(page.index);
  });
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
        <PageTurns
          current={current}
          count={media.length}
          onTurn={index => list.current?.scrollToIndex({ index, animated: false })}
        />
      )}
    </>
  );
}

const seenByHalf = { itemVisiblePercentThreshold: 51 };

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center' },
  picture: { alignSelf: 'center', backgroundColor: Colors.BLACK },
  voice: { minWidth: 190, minHeight: 45, borderRadius: 10, backgroundColor: Colors.WHITE },
});
