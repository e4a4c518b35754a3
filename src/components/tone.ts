/** The colours that a status may have. */
export type Tone = 'primary' | 'success' | 'warning' | 'danger' | 'muted'
