// Code that runs before the login page imports its few groups directly, to keep start-up small.
export * as $api from './groups'
