import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { SceneShownContext } from '#/core/navigation/back';
import { notices } from '#/core/notices/notify';
import { useNewListing } from './useNewListing';

vi.mock('#/features/feed/widgets', () => ({ CreateButton: 'button' }));
vi.mock('../listing/usePurchase', () => ({ useListingFee: () => [async () => 'ok', false] }));
vi.mock('./ListingForm', () => ({ ListingForm: 'form' }));

function Marketplace() {
  const { button, modal } = useNewListing({ type: 1, tab: 1, appId: 1716, businessId: 1716 });
  return (
    <>
      {button}
      {modal}
    </>
  );
}

test('a user who returns from checkout without paying is told about the fee, also if a second listing is published meanwhile', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  const draw = (isShown: boolean) => (
    <SceneShownContext value={isShown}>
      <Marketplace />
    </SceneShownContext>
  );
  const scene = create(draw(true));
  const show = (isShown: boolean) => act(() => scene.update(draw(isShown)));
  show(true);
  act(() => scene.root.findByType('button' as never).props.onPress());
  const { onUnpaid } = scene.root.findByType('form' as never).props;

  await act(() => onUnpaid(1));
  show(false);
  expect(notices.get().dialogs).toEqual([]);
  await act(() => onUnpaid(2));
  expect(notices.get().dialogs).toHaveLength(1);
  notices.set({ dialogs: [] });
  show(true);
  expect(notices.get().dialogs).toMatchObject([{ title: 'Your listing is saved' }]);
});
