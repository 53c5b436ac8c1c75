import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { isShownInside, openUrl } from '#/core/navigation/links';

export interface WebPageFrameProps {
  url: string;
  post?: string;
  onTitle?: (title: string) => void;
  onEnd: (status: 'ready' | 'failed') => void;
}

/** Android always posts as a form, and allows no headers for it. */
const form = Platform.OS === 'ios' ? { 'Content-Type': 'application/x-www-form-urlencoded' } : undefined;

/**
 * Whether a link opens inside the web view. Others, such as mail and phone links, open in the application for them.
 * Android doesn't report `isTopFrame`.
 */
function staysInPage({ url, isTopFrame }: { url: string; isTopFrame?: boolean }): boolean {
  if (isTopFrame === false || isShownInside(url) || url === 'about:blank') return true;
  openUrl(url);
  return false;
}

/** The native web view with the page. */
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
      // Read the title only now: before the page has loaded, it is still that of the previous page.
      onLoad={({ nativeEvent: { title } }) => {
        onEnd('ready');
        if (title) onTitle?.(title);
      }}
      onError={() => onEnd('failed')}
      // The system may end the process of a page when memory runs low.
      onRenderProcessGone={() => onEnd('failed')}
      onContentProcessDidTerminate={() => onEnd('failed')}
    />
  );
}
