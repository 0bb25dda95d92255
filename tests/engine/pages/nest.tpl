Nest
  Back
    + UIPanel depth=0
    back pos=0,0,0
      + UITexture texture=back-home size=640,1136
  Outer pos=0,0,0
    + UIPanel depth=1 clipSize=400,400 softness=0,40
    a pos=0,0,0
      + UISprite atlas=pages sprite=panel-plain size=600,600
    Inner pos=100,100,0
      + UIPanel depth=2 clipSize=300,200 softness=30,0
      b pos=0,0,0
        + UITexture texture=back-battle-stone
      c pos=0,0,0
        + UILabel text="中の窓は外の窓を出ない" fontSize=30 outlineWidth=6
    Deep pos=-100,-120,0 scale=0.5,0.5,1
      + UIPanel depth=3 clipSize=300,300 alpha=0.5
      b pos=0,0,0
        + UISprite atlas=pages sprite=kagura-icon size=320,320
      c pos=0,0,0
        + UILabel text="半分" fontSize=60 outlineWidth=12
