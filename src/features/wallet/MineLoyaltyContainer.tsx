import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { StampCards } from './loyalty/StampCards';
import { getMineLoyalties } from './slices/mineLoyalty';

/** The wallet's stamp cards. */
export default function MineLoyaltyContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  return <StampCards load={() => dispatch(getMineLoyalties(token))} />;
}
