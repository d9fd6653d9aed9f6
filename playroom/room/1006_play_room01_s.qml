import Mivo.Playroom

PlayRoomModel { hour: PlayRoomModel.Sunset }
