import { useState } from 'react';
import { WebView } from 'react-native-webview';
import { isWebAddress } from '#/core/links';
import { SpinnerOverlay } from './SpinnerOverlay';

export interface WebPageProps {
  /** Only http and https are opened. */
  url: string;
  /** Opens the page by posting these fields as a form. */
  post?: Record<string, string>;
  onTitle?: (title: string) => void;
  /** The page is there, or couldn't be loaded. */
  onLoaded?: (hasFailed: boolean) => void;
}

/** A page of the web inside a scene. */
export function WebPage({ url, post, onTitle, onLoaded }: WebPageProps) {
  const [isLoading, setLoading] = useState(true);
  const end = (hasFailed: boolean) => {
    setLoading(false);
    onLoaded?.(hasFailed);
  };
  if (!isWebAddress(url)) return null;
  return (
    <>
      <WebView
        source={{ uri: url, ...(post && { method: 'POST', body: new URLSearchParams(post).toString() }) }}
        onLoadEnd={() => end(false)}
        onError={() => end(true)}
        onNavigationStateChange={({ title }) => title && onTitle?.(title)}
      />
      <SpinnerOverlay loadingStatus={isLoading} />
    </>
  );
}
