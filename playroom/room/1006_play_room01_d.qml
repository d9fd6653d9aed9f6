import Mivo.Playroom

PlayRoomModel { hour: PlayRoomModel.Daytime }
