import { type ReactNode, useEffect, useMemo, useSyncExternalStore } from 'react';
import { Later } from '#/components/waiting/Later';
import { brandingOf } from '#/core/formats/colors';
import { followNetwork } from '#/core/platform/network';
import { app, appFunctions, restoreApp } from '#/core/user/app';
import { AppContext } from '#/core/user/appContext';
import { MessageBanner } from './MessageBanner';
import { NoticeHost } from './NoticeHost';
import { BelowStrips } from './Strips';

const loadYouGotQuerl = () => import('./YouGotQuerl');
const hideYouGotQuerl = () => appFunctions.updateYouGotQuerl(false);

/** Provides the app context, follows the network state and renders what is above all scenes. */
export function AppProvider({ children }: { children: ReactNode }) {
  const state = useSyncExternalStore(app.subscribe, app.get, app.get);
  const business = useMemo(() => brandingOf(state.business), [state.business]);
  const value = useMemo(() => ({ ...state, business, ...appFunctions }), [state, business]);

  useEffect(() => {
    restoreApp();
    return followNetwork(isConnected => app.set({ isConnected }));
  }, []);

  return (
    <AppContext value={value}>
      <NoticeHost>
        <BelowStrips isConnected={state.isConnected}>
          {children}
          {state.showYouGotQuerl && (
            <Later load={loadYouGotQuerl} onFailure={hideYouGotQuerl}>
              {({ YouGotQuerl }) => <YouGotQuerl handleShowYouGotQuerl={appFunctions.updateYouGotQuerl} />}
            </Later>
          )}
          <MessageBanner />
        </BelowStrips>
      </NoticeHost>
    </AppContext>
  );
}
