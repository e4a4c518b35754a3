export const isMobileNumber = (text = '') => /^1[3-9]\d{9}$/.test(text)
