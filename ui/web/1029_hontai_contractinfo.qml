import Mivo.Ui

AppScene {
    Quor29HontaiContractinfoSM { objectName: "quor_29_hontai_contractinfo_SM"; m_Page: page.manager }
    QuorWebView { objectName: "webView_Manager" }

    WebviewPopup_Canvas { id: page }
}
