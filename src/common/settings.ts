/** Everything that differs between installations. .env.example describes each value. */

interface Environment {
  baseUrl: string
  appId: string
  appSecret: string
}

/**
 * Typed so that a variable left unset reads as undefined, which is what the fallbacks below act
 * on.
 */
const env = import.meta.env as Record<string, string | undefined>

/**
 * Splits at runs of commas and white space and drops empty pieces: "a, b" gives ['a', 'b'], and an
 * unset variable gives [] rather than [''].
 */
const listOf = (text = '') => text.split(/[,\s]+/).filter(Boolean)

/**
 * Read once, when the module loads. An unset text becomes '', which speak takes as "no speech".
 * The tap counts use || instead of ??, as an unset one is NaN by then; 0 also falls back to 5 or
 * 10.
 */
export const settings = {
  production: {
    baseUrl: env.MORAVEL_API_URL ?? '',
    appId: env.MORAVEL_APP_ID ?? '',
    appSecret: env.MORAVEL_APP_SECRET ?? '',
  } satisfies Environment,
  test: {
    baseUrl: env.MORAVEL_TEST_API_URL ?? '',
    appId: env.MORAVEL_TEST_APP_ID ?? '',
    appSecret: env.MORAVEL_TEST_APP_SECRET ?? '',
  } satisfies Environment,
  contractUrl: env.MORAVEL_CONTRACT_URL ?? '',
  testContractUrl: env.MORAVEL_TEST_CONTRACT_URL ?? '',
  userAgreementUrl: env.MORAVEL_USER_AGREEMENT_URL ?? '',
  privacyPolicyUrl: env.MORAVEL_PRIVACY_POLICY_URL ?? '',
  appStoreUrl: env.MORAVEL_APP_STORE_URL ?? '',
  provider: {
    name: env.MORAVEL_PROVIDER_NAME ?? '',
    address: env.MORAVEL_PROVIDER_ADDRESS ?? '',
    telephone: env.MORAVEL_PROVIDER_TELEPHONE ?? '',
  },
  environmentTaps: {
    hint: Number(env.MORAVEL_ENVIRONMENT_HINT_TAPS) || 5,
    open: Number(env.MORAVEL_ENVIRONMENT_OPEN_TAPS) || 10,
  },
  sampleGarments: listOf(env.MORAVEL_SAMPLE_GARMENT_URLS),
  stockUpPrintCompanies: listOf(env.MORAVEL_STOCK_UP_PRINT_COMPANY_IDS),
  speech: { url: env.MORAVEL_SPEECH_URL ?? '', clientId: env.MORAVEL_SPEECH_CLIENT_ID ?? '' },
}
