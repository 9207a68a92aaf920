/** Shows the newest line of a list that grows at its end. */
export const scrollToEnd = (element: Element) => element.scrollTo({ top: element.scrollHeight });
