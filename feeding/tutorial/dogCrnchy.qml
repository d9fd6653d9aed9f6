import Mivo.Feeding

TutorialCrunchies { objectName: "dogCrnchy" }
