import Mivo.Playroom

PlayRoomModel { hour: PlayRoomModel.Daytime; rains: true }
