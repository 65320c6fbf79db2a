/** Identity providers as the server knows them. */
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

/** What a provider adds to the address that leads back from it. Of the names in an inner list one is enough. */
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
