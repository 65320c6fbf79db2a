/** Names of the identity providers in the server API. */
export const SOCIAL_SIGN_ON_PROVIDERS = {
  FACEBOOK: 'facebook',
  GOOGLE: 'google',
  TRELLISCO_IDP: 'trellisco_idp',
  TRELLISCO_LOGIN: 'trellisco_login',
  TRELLISCO_LINK: 'trellisco_link',
  TWITTER: 'twitter',
  PELLAM_IDP: 'pellam_idp',
  APPLE: 'apple',
  EXTERNAL_OAUTH2_IDP: 'external_oauth2_idp',
} as const;

const CODE = ['code', 'state'];

/** Required parameters in the callback URL of each provider. Of an inner list one parameter is sufficient. */
export const SOCIAL_SIGN_ON_CALLBACK_PARAMS: Partial<Record<string, readonly (string | readonly string[])[]>> = {
  FACEBOOK: CODE,
  GOOGLE: CODE,
  TRELLISCO_IDP: CODE,
  TRELLISCO_LOGIN: CODE,
  TRELLISCO_LINK: CODE,
  TWITTER: ['oauth_token', 'oauth_verifier'],
  PELLAM_IDP: [['code', 'jwt']],
  APPLE: CODE,
  EXTERNAL_OAUTH2_IDP: CODE,
  DUNMORE_IDP: ['token'],
  COLBECK_IDP: ['code'],
};
