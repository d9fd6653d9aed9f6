import QtQuick
import QtWebEngine
import Mivo.Engine
import Mivo.Ui

// The desktop's web engine as a PlatformWebView needs it. A phone's own view would replace this file.
ForeignItem {
    id: page

    required property PlatformWebView view
    required property WebEngineProfile profile
    property JavaScriptDialogRequest dialog: null

    function load(address: url) { engine.url = address }
    function goBack() { engine.goBack() }
    function evaluate(script: string) { engine.runJavaScript(script) }
    function answerDialog(isYes: bool) {
        if (isYes)
            dialog?.dialogAccept()
        else
            dialog?.dialogReject()
    }

    anchors.fill: parent
    z: -1

    WebEngineView {
        id: engine

        // In the window's own pixels, which are those that pages are made for.
        width: page.width * Stage.scale
        height: page.height * Stage.scale
        scale: 1 / Stage.scale
        transformOrigin: Item.TopLeft
        profile: page.profile
        settings.errorPageEnabled: false
        settings.defaultTextEncoding: "utf-8"
        settings.unknownUrlSchemePolicy: WebEngineSettings.DisallowUnknownUrlSchemes

        onNavigationRequested: request => {
            if (!page.view.mayNavigate(request.url, request.isMainFrame))
                request.reject()
        }
        onLoadingChanged: info => {
            if (info.status === WebEngineView.LoadStartedStatus)
                page.view.loadStarted(info.url)
            else if (info.status === WebEngineView.LoadStoppedStatus)
                page.view.loadStopped()
            else if (info.status === WebEngineView.LoadSucceededStatus
                     || info.errorDomain === WebEngineLoadingInfo.HttpStatusCodeDomain)
                page.view.loadFinished(info.errorCode, info.url)
            else
                page.view.loadFailed(info.errorCode, info.errorString)
        }
        onJavaScriptDialogRequested: request => {
            request.accepted = true
            page.dialog = request
            if (request.type === JavaScriptDialogRequest.DialogTypeAlert)
                page.view.openDialog(request.message, false)
            else if (request.type === JavaScriptDialogRequest.DialogTypeConfirm)
                page.view.openDialog(request.message, true)
            else
                page.answerDialog(request.type === JavaScriptDialogRequest.DialogTypeBeforeUnload)
        }
        onUrlChanged: page.view.addressChanged(url)
        onLoadProgressChanged: page.view.loadProgressed(loadProgress / 100)
        onCanGoBackChanged: page.view.historyChanged(canGoBack)
        onNewWindowRequested: request => { if (request.userInitiated) page.view.openWindow(request.requestedUrl) }
        onRenderProcessTerminated: (status, exitCode) => page.view.loadFailed(exitCode, "The page's process ended")
        onJavaScriptConsoleMessage: () => {} // The engine would print them, with the page's whole address.
        onContextMenuRequested: request => request.accepted = true
        onTooltipRequested: request => request.accepted = true
    }
}
