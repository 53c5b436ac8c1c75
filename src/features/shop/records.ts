export interface ShopProductParams {
  /** Its `id` is the business. */
  selectedBusiness?: { id: number; name: string };
  /** Where only the business is known. */
  selectedBusinessId?: number | string | null;
}

declare module '#/core/router' {
  interface SceneParams {
    shopProduct: ShopProductParams;
  }
}
