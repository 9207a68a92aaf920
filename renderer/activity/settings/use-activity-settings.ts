import { ElMessage } from 'element-plus';
import { computed, ref, watch, type Ref } from 'vue';
import { useRoute } from 'vue-router';
import { activityApi, type Activity, type Id } from '../../api';

type State = 'empty' | 'loading' | 'ready' | 'saving';

interface ActivitySettings<Form> {
  /** Of the drawer or dialog that the form stands in. Settings are read each time it opens. */
  visible: Ref<boolean>;
  createForm: (activity?: Partial<Activity>) => Form;
  /** What is sent. Throws the reason when the form can't be saved as it is. */
  toRequest: (acid: Id, form: Form) => { acid: Id } & Partial<Activity>;
  saved?: (request: Partial<Activity>) => void;
}

/** Edits some fields of the window's activity. Answers that come after the form was closed or has moved on change nothing. */
export function useActivitySettings<Form>({ visible, createForm, toRequest, saved }: ActivitySettings<Form>) {
  const route = useRoute();
  const routeAcid = () => String(route.query.acid ?? '');

  const form = ref(createForm()) as Ref<Form>;
  const state = ref<State>('empty');
  let loadedAcid = '';
  let loadVersion = 0;

  /** Tells later whether the form still shows what it shows now. */
  function followLoad() {
    const [acid, version] = [loadedAcid, loadVersion];
    return () => isCurrentActivityLoad(acid, version, routeAcid(), loadVersion);
  }

  async function load() {
    loadVersion += 1;
    loadedAcid = routeAcid();
    state.value = 'empty';
    if (!visible.value) return;

    const isCurrent = followLoad();
    state.value = 'loading';
    try {
      const activity = await activityApi.getActivityDetail({ acid: loadedAcid });
      if (!isCurrent()) return;
      form.value = createForm(activity);
      state.value = 'ready';
    } catch (error) {
      if (!isCurrent()) return;
      ElMessage.error((error as Error).message);
      state.value = 'empty';
    }
  }

  async function save() {
    if (state.value !== 'ready') return;
    const isCurrent = followLoad();
    try {
      const request = toRequest(loadedAcid, form.value);
      state.value = 'saving';
      await activityApi.editActivity(request);
      if (!isCurrent()) return;
      saved?.(request);
      ElMessage.success('保存成功');
      visible.value = false;
    } catch (error) {
      if (!isCurrent()) return;
      ElMessage.error((error as Error).message);
      state.value = 'ready';
    }
  }

  watch([visible, routeAcid], load);

  return {
    form,
    loading: computed(() => state.value === 'loading'),
    ready: computed(() => state.value === 'ready'),
    saving: computed(() => state.value === 'saving'),
    save,
  };
}

export const isCurrentActivityLoad = (loadedId: Id, loadedVersion: number, currentId: Id, currentVersion: number) =>
  String(loadedId) === String(currentId) && loadedVersion === currentVersion;
