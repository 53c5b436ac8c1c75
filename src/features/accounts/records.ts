export interface SignInRequest {
  /** The e-mail address, or the dial code and the number. */
  username: string;
  password: string;
  app_name: string;
  app_id: number;
  app_version?: string;
}
