import { useRouter, type LocationQueryRaw, type RouteParamsRaw } from 'vue-router';
import { currentAcid } from './query';

export interface NavigationTarget {
  /** Of the route. */
  name: string;
  type?: 'push' | 'replace';
  query?: LocationQueryRaw;
  params?: RouteParamsRaw;
}

/** Gives a component its `navigateTo`, which stays in the activity that the window works on unless told otherwise. */
export function useNavigateTo() {
  const router = useRouter();
  return async ({ name, type = 'push', query = {}, params = {} }: NavigationTarget, keepActivity = true) => {
    const acid = keepActivity && currentAcid();
    await router[type]({ name, params, query: acid ? { ...query, acid } : query });
    console.log('当前路由: ', router.currentRoute.value.fullPath);
  };
}
