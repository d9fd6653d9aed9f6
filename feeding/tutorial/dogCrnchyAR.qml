import Mivo.Feeding

TutorialCrunchies { objectName: "dogCrnchyAR" }
