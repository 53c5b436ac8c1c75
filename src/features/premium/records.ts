declare module '#/core/router' {
  interface SceneParams {
    SubscriptionDetails: {
      /** The user's subscription; the scene loads the rest by its `id`. */
      data?: { id: number };
    };
  }
}
