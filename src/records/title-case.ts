/** "mARY o'BRIEN" is "Mary O'brien". Words that don't begin with a Latin letter or a digit stay as they are. */
export const titleCase = (text: string) =>
  text.replace(
    /[\p{Script=Latin}0-9_]\S*/gu,
    (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase(),
  )
