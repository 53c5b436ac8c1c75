import { useDispatch } from '#/core/data/store';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { RequestScreen } from '../quote/RequestScreen';
import { postQuoteBid } from '../slices/listingQuoteAndBid';

/** A request to the business from whose page the user comes. */
export default function ListingQuoteAndVelmoContainer({
  listingDetail: { id },
}: SceneParams['listingQuoteAndBid']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  return (
    <RequestScreen
      addressee={{ kind: 'page' }}
      to={{ business_id: id }}
      post={request => dispatch(postQuoteBid(request, token))}
    />
  );
}
