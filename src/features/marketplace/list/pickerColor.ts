/** Behind the search field of the marketplaces' pickers. */
export const PICKER_COLOR = '#FFE95A';
