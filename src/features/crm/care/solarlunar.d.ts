// The package's exports hide its own typings.
declare module 'solarlunar' {
  const calendar: {
    /** -1 for a date that the lunar calendar lacks. */
    lunar2solar(
      year: number,
      month: number,
      day: number,
    ): { cYear: number; cMonth: number; cDay: number } | -1
  }
  export default calendar
}
