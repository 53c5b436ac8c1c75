export { PlaceholderScene as default } from '#/components/layout/PlaceholderScene';
