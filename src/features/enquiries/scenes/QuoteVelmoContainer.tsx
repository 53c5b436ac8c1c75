import { useDispatch } from '#/core/data/store';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { MatchingRequest } from '../quote/MatchingRequest';
import { RequestScreen } from '../quote/RequestScreen';
import { postQuoteBid } from '../slices/quoteBidVelmo';

/** A request to the business that a tile names or, without one, to all matching businesses. */
export default function QuoteVelmoContainer({ app_id_value }: SceneParams['quoteBidVelmo']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const businessId = Number(app_id_value) || 0;
  if (!businessId) return <MatchingRequest />;
  return (
    <RequestScreen
      addressee={{ kind: 'tile' }}
      to={{ business_id: businessId }}
      post={request => dispatch(postQuoteBid(request, businessId, token))}
    />
  );
}
