import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { isShownInside, openUrl } from '#/core/links';

export interface WebPageFrameProps {
  url: string;
  post?: string;
  onTitle?: (title: string) => void;
  onEnd: (status: 'ready' | 'failed') => void;
}

/** Android sends what is posted as a form anyway, and takes no headers with it. */
const form = Platform.OS === 'ios' ? { 'Content-Type': 'application/x-www-form-urlencoded' } : undefined;

/**
 * Mail and phone links of the page go to the applications that know them, and the page stays. Android doesn't tell
 * which frame a link is for.
 */
function staysInPage({ url, isTopFrame }: { url: string; isTopFrame?: boolean }): boolean {
  if (isTopFrame === false || isShownInside(url) || url === 'about:blank') return true;
  openUrl(url);
  return false;
}

/** Draws the page itself. */
export function WebPageFrame({ url, post, onTitle, onEnd }: WebPageFrameProps) {
  return (
    <WebView
      source={post ? { uri: url, method: 'POST', headers: form, body: post } : { uri: url }}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={staysInPage}
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      mixedContentMode="compatibility"
      bounces={false}
      // A page that only begins still has the title of the one before.
      onLoad={({ nativeEvent: { title } }) => {
        onEnd('ready');
        if (title) onTitle?.(title);
      }}
      onError={() => onEnd('failed')}
      // The system ends pages when it needs their memory.
      onRenderProcessGone={() => onEnd('failed')}
      onContentProcessDidTerminate={() => onEnd('failed')}
    />
  );
}
