export { PlaceholderScene as default } from '#/components/PlaceholderScene';
