import Mivo.Playroom

PlayRoomModel { hour: PlayRoomModel.Night; rains: true }
