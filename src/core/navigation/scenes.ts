/** Every scene under its key: `app/scenes.ts` fills it. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the application
export interface Scenes {}

export type SceneKey = keyof Scenes;

export const scenes = {} as Scenes;

export const provideScenes = (table: Scenes): void => {
  Object.assign(scenes, table);
};
