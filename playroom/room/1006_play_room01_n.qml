import Mivo.Playroom

PlayRoomModel { hour: PlayRoomModel.Night }
