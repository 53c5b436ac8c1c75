export { ALL, FeedTabs } from './FeedTabs';
export { besideCreateButton, CreateButton } from './publish/CreateButton';
export { PostingAs } from './publish/PostingAs';
export { PostingBand } from './publish/PostingBand';
export { SelectImages } from './publish/SelectImages';
export { SelectVideos } from './publish/SelectVideos';
export { forgetUnsent, publish, unsentOf } from './publish/uploads';
export type { PickedMedia } from './requests/upload';
