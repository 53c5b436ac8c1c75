/** The background of the search field in the marketplaces' pickers. */
export const PICKER_COLOR = '#FFE95A';
