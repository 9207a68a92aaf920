import { event, oneWay, request, sync } from './define';

/** Where the scoring service listens. */
export interface LocalConnection {
  baseURL: string;
  port: number;
}

export interface DisplayInfo {
  id: number;
  /** Size in device pixels. */
  width: number;
  height: number;
  /** PNG data address, or empty text when the screen can't be captured. */
  thumbnail: string;
}

export interface RendererWindowRequest {
  path: string;
  params?: Record<string, unknown>;
  windowName?: string;
  displayId?: number | string;
}

export interface ExternalWindowRequest {
  url: string;
  windowName?: string;
  windowTitle?: string;
  displayId?: number | string;
  fullScreen?: boolean;
}

export interface MainRouteRequest {
  path: string;
  query?: Record<string, unknown>;
}

/** A designer has saved a page design. */
export interface DesignSavedNotice {
  acid: string;
  type: string;
  auxiliary: string;
}

export const windowChannels = {
  getConnection: sync<void, LocalConnection | null>('qvScore:getConnection', null),
  listDisplays: request<void, DisplayInfo[]>('qvScore:runtime:listDisplays', []),
  createRendererWindow: oneWay<RendererWindowRequest>('createRendererWindow'),
  createExternalWindow: oneWay<ExternalWindowRequest>('createExternalWindow'),
  openMainRoute: oneWay<MainRouteRequest>('openMainRoute'),
  /** Closes the window that sends it, when the name is its own. */
  closeWindow: oneWay<string>('closeWindow'),
  fullScreenTrigger: oneWay<boolean | undefined>('fullScreenTrigger'),
  toggleDevTools: oneWay('toggleDevTools'),
  scoreDesignSaved: oneWay<Partial<DesignSavedNotice>>('scoreDesignSaved'),
};

export const windowEvents = {
  scoreDesignSaved: event<DesignSavedNotice>('scoreDesignSaved'),
};
