import type { Id, TemplateCategory } from '../../api';

/** A heading may keep its own list for the designers; the last such one counts. */
export const listedCategories = (tree: TemplateCategory[]): TemplateCategory[] =>
  tree.findLast(({ child, on_pc }) => child?.length && Number(on_pc) === 1)?.child ?? tree;

/** What a template is filed under, of the ways that lead to its categories: the second level, where there is one. */
export const typeIdOf = (ways: Id[][]): string => ways.map(([first, second = first]) => second).join();
