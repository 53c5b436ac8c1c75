export { BusinessName } from './BusinessCard';
export { CategoryBars } from './filter/CategoryBars';
export { isNamed } from './filter/rules';
export { useTagFilter } from './filter/useTagFilter';
