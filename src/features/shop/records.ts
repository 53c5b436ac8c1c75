declare module '#/core/router' {
  interface SceneParams {
    shopProduct: {
      /** Its `id` is the business. */
      selectedBusiness?: { id: number; name: string };
      /** Where only the business is known. */
      selectedBusinessId?: number | string | null;
    };
  }
}
