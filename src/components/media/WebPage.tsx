import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isShownInside, isWebAddress, openUrl } from '#/core/navigation/links';
import { Colors } from '../theme';
import { SpinnerOverlay } from '../waiting/SpinnerOverlay';
import { TryAgain } from '../waiting/TryAgain';
import { WebPageFrame } from './WebPageFrame';

export interface WebPageProps {
  /** Only http and https are opened. */
  url: string | null | undefined;
  /** Opens the page with a POST request. This is its body, a URL-encoded form. */
  post?: string;
  /** For payments: a page without encryption is refused, and not even opened in the browser. */
  isPrivate?: boolean;
  /** Called with each title that the page reports. */
  onTitle?: (title: string) => void;
  /** Called when the page has loaded or failed, is slow or opens in the browser; again if a slow page loads. */
  onLoaded?: (hasFailed: boolean) => void;
}

const SLOW_AFTER = 20_000;

const notices = {
  slow: 'This page takes long to load.',
  failed: "This page couldn't be loaded.",
  refused: "This page can't be opened.",
  elsewhere: 'This page opens in your browser.',
};

/** A web page inside a scene. */
export function WebPage({ url, ...props }: WebPageProps) {
  const [attempt, setAttempt] = useState(1);
  return (
    <Page key={`${attempt} ${url}`} url={url ?? ''} {...props} onRetry={() => setAttempt(attempt + 1)} />
  );
}

type Status = 'loading' | 'ready' | keyof typeof notices;

function getInitialStatus(url: string, isPrivate: boolean): Status {
  if (isShownInside(url)) return 'loading';
  return isWebAddress(url) && !isPrivate ? 'elsewhere' : 'refused';
}

function Page({
  url,
  post,
  isPrivate = false,
  onTitle,
  onLoaded,
  onRetry,
}: WebPageProps & { url: string; onRetry: () => void }) {
  const [status, setStatus] = useState(() => getInitialStatus(url, isPrivate || Boolean(post)));
  const reportLoaded = useEffectEvent((hasFailed: boolean) => onLoaded?.(hasFailed));

  useEffect(() => {
    if (status === 'elsewhere') openUrl(url);
    if (status !== 'loading') return reportLoaded(status === 'failed' || status === 'refused');
    const timer = setTimeout(() => setStatus('slow'), SLOW_AFTER);
    return () => clearTimeout(timer);
  }, [status, url]);

  const isShown = status === 'loading' || status === 'ready' || status === 'slow';
  return (
    <View style={styles.page}>
      {status !== 'loading' && status !== 'ready' && (
        <TryAgain
          text={notices[status]}
          onPress={status === 'refused' ? undefined : onRetry}
          style={!isShown && styles.alone}
        />
      )}
      {isShown && <WebPageFrame url={url} post={post} onTitle={onTitle} onEnd={setStatus} />}
      <SpinnerOverlay loadingStatus={status === 'loading'} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  alone: { flex: 1, justifyContent: 'center' },
});
