export { ALL, FeedTabs } from './FeedTabs';
export { CreateButton } from './publish/CreateButton';
export { type ChangeMedia, waitingFor } from './publish/MediaStrip';
export { PostingAs } from './publish/PostingAs';
export { PostingBand } from './publish/PostingBand';
export { SelectImages } from './publish/SelectImages';
export { SelectVideos } from './publish/SelectVideos';
export { publish } from './publish/uploads';
export type { PickedMedia } from './requests/upload';
