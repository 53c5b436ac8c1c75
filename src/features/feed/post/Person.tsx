import { Picture } from '#/components/media/Picture';

/** The small round picture of a person in the comments and likes of a post. */
export const Person = ({ image, size = 40 }: { image?: string | null; size?: number }) => (
  <Picture
    source={image}
    transformation="c_fill,h_180,w_180"
    version="v1548213979"
    extension=".png"
    subject="profile"
    round={size}
  />
);
