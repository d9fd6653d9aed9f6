import Mivo.Robot3d
import Mivo.Shop
import Mivo.Feeding

OzleRobot {
    id: robot

    objectName: "FriendMivo"
    graph: "graphs/friend_robot"

    FeedFriendMivo {
        animator: robot.animator
        appearance: robot.appearance
        attachment: robot.attachment
        eye: robot.eye
        nameTag: tag.controller
        eatDist: 0.044
    }
    NameTag { id: tag; y: 39; unit: 0.02 }
}
