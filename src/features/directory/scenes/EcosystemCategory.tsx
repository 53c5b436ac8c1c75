import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { PictureMenu } from '../PictureMenu';
import { getEcosystemCategory } from '../slices/navigateMenu';

/** The categories of a region. */
export default function EcosystemCategory({ ecosystemId }: SceneParams['ecosystemCategory']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const categories = useLoad(() => dispatch(getEcosystemCategory(ecosystemId, token)), ecosystemId);
  return (
    <PictureMenu
      nodes={categories}
      onOpen={({ id }) => router.open('listing', { ecosystemId: id })}
      empty="No listing found"
    />
  );
}
