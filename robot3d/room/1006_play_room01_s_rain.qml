import Mivo.Robot3d

PlayRoomModel { hour: PlayRoomModel.Sunset; rains: true }
