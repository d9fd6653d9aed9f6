import QtWebEngine

// WebProfile says where it lies.
WebEngineProfile {
    persistentCookiesPolicy: WebEngineProfile.ForcePersistentCookies
    httpCacheType: WebEngineProfile.MemoryHttpCache
}
