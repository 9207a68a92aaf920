import { createRouter, createWebHashHistory, type RouteRecordRaw } from 'vue-router';
import { appConfig } from '../config';
import { useUserStore } from '../stores/user';
import { guardNavigation } from './guard';
import { createManageRoutes } from './manage-routes';
import { createScoreRoute } from './score-routes';

/** Every component of the kit in its states, for those who work on the application. */
const kitRoute: RouteRecordRaw = {
  path: '/overview/kit',
  name: 'kit',
  component: () => import('../kit/gallery/KitGallery.vue'),
  meta: { title: '组件', hide: true },
};

const routes: RouteRecordRaw[] = [
  {
    path: '/',
    name: 'manage',
    component: () => import('../manage/ManageLayout.vue'),
    redirect: '/overview',
    children: createManageRoutes({
      overview: () => import('../manage/overview/ManageOverview.vue'),
      activity: () => import('../manage/activity/ManageActivity.vue'),
      activityCreate: () => import('../manage/activity/ManageActivityCreate.vue'),
      activityRecycle: () => import('../manage/activity/ManageActivity.vue'),
      hardware: () => import('../manage/hardware/ManageHardware.vue'),
      template: () => import('../manage/template/ManageTemplate.vue'),
      system: () => import('../manage/system/ManageSystem.vue'),
    }).concat(appConfig.installed ? [] : kitRoute),
  },
  createScoreRoute(),
  {
    path: '/design',
    name: 'design',
    component: () => import('../activity/ComingPage.vue'),
    meta: { title: '手机端设计', mode: 1 },
  },
  {
    path: '/design_screen',
    name: 'design_screen',
    component: () => import('../activity/ComingPage.vue'),
    meta: { title: '大屏端设计', mode: 7 },
  },
  { path: '/:unknown(.*)*', redirect: '/overview' },
];

export const router = createRouter({ history: createWebHashHistory(), routes });

router.beforeEach(guardNavigation);
router.afterEach((to, from) => {
  if (to.query.acid !== from.query.acid) useUserStore().clearActivity();
});
