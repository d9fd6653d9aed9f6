import Mivo.Robot3d

PlayRoomModel { hour: PlayRoomModel.Daytime; rains: true }
