import { useApp } from '#/core/appContext';
import { router, type SceneParams } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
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
