import Download from 'lucide-react-native/icons/download';
import Share2 from 'lucide-react-native/icons/share-2';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer, type ViewerMedia } from '#/components/media/MediaViewer';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { momentToLocalDateTime } from '#/core/formats/serverTime';
import { notify } from '#/core/notices/notify';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { useApp } from '#/core/user/appContext';
import { saveFile } from '#/device/saveFile';
import { share } from '#/device/share';
import { fileUrl, openPdf, shownName } from './files';
import type { ChatFile } from './records';
import { getChatFiles } from './requests/messages';

/** A file in the form that the media viewer needs; undefined for types that it can't show. */
function mediaOf({ type, file_name }: ChatFile): ViewerMedia | undefined {
  if (type === 'IMAGE') return { type, source: file_name };
  if (type === 'AUDIO') return { type, source: fileUrl(type, file_name) };
  if (type === 'VIDEO') return { type, source: cdnUrl(file_name, { kind: 'video', transformation: 'q_50' }) };
}

/** All files of a conversation, to view, save or share. */
export function FilesTab({ inboxId }: { inboxId: number }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(null, () => dispatch(getChatFiles(token, inboxId)), inboxId);
  const [viewed, setViewed] = useState<ChatFile | null>(null);
  const seen = pager.rows.filter(file => mediaOf(file));

  function view(file: ChatFile) {
    if (mediaOf(file)) setViewed(file);
    else if (file.type === 'PDF') openPdf(file.file_name);
    else notify.toast('Preview is not available');
  }

  return (
    <View style={styles.tab}>
      <PagedList
        pager={pager}
        empty="No files found"
        contentStyle={styles.list}
        renderRow={file => <FileCard file={file} onView={() => view(file)} />}
      />
      <MediaViewer
        visible={viewed !== null}
        media={seen.flatMap(file => mediaOf(file) ?? [])}
        start={viewed ? seen.indexOf(viewed) : 0}
        onClose={() => setViewed(null)}
      />
    </View>
  );
}

function FileCard({ file, onView }: { file: ChatFile; onView: () => void }) {
  const { type, file_name, file_image, file_ext, link, created_at } = file;
  const name = shownName(file_name);
  // The date in the device's time zone, as in the conversation.
  const day = momentToLocalDateTime(created_at?.date ?? '');
  // The link to a PDF only works without its extension.
  const address = file_ext === '.pdf' ? link.replace(/\.pdf$/, '') : link;
  const save = () => saveFile(address || fileUrl(type, file_name), `velmo_${Date.now()}${file_ext}`);
  return (
    <View style={styles.card}>
      <Touchable aria-label={`View ${name}`} onPress={onView} style={styles.file}>
        <Picture source={file_image} fit="contain" subject="listing" style={styles.picture} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {type}
          </Text>
          <Text style={styles.detail}>FILE SIZE: -</Text>
          <Text style={styles.detail}>{`RECIEVED: ${day.isValid() ? day.format('YYYY-MM-DD') : '-'}`}</Text>
        </View>
      </Touchable>
      <IconButton icon={Download} label={`Save ${name}`} onPress={save} />
      <IconButton
        icon={Share2}
        label={`Share ${name}`}
        onPress={() => share({ url: fileUrl(type, file_name) })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Colors.GROUND },
  list: { paddingTop: 16, paddingHorizontal: 12, gap: 12 },
  card: {
    minHeight: 90,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 6,
    borderRadius: 10,
    backgroundColor: Colors.WHITE,
  },
  file: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 10 },
  picture: { width: 40, height: 56, backgroundColor: 'transparent' },
  texts: { flex: 1 },
  title: { ...CommonStyles.heeboBold, fontSize: 15, lineHeight: 22 },
  detail: { fontSize: 11, lineHeight: 18, color: Colors.GREY_3 },
});
