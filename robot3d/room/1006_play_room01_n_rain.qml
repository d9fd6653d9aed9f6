import Mivo.Robot3d

PlayRoomModel { hour: PlayRoomModel.Night; rains: true }
