/**
 * What the app uses of the language that older web views lack. Phones without Google services keep
 * the web view that they were sold with. vite.config.ts names the oldest ones that we build for.
 */
import 'core-js/es/array/at'
import 'core-js/es/array/find-last'
import 'core-js/es/array/find-last-index'
import 'core-js/es/array/to-reversed'
import 'core-js/es/array/to-sorted'
import 'core-js/es/array/to-spliced'
import 'core-js/es/array/with'
import 'core-js/es/object/has-own'
import 'core-js/es/string/at'
