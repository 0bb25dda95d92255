List
  Back
    + UIPanel depth=0
    back pos=0,0,0
      + UITexture texture=back-home size=640,1136
    panel pos=0,190,0
      + UISprite atlas=pages sprite=panel size=608,700
    title pos=0,508,0
      + UILabel text="遊び方" face=title fontSize=34 outlineWidth=7 color=#fffaf0 gradient=true gradientTop=#fff0a8 gradientFoot=#f2b544
    text pos=0,430,0
      + UILabel size=500,0 pivot=0.5,1 align=left color=#1c1533 text="「石は鋏に、鋏は紙に、紙は石に勝つ。」迷ったら、相手の色を見よ。（ただし、[de5540]ちょっと[-]だけ！）くわしくは[url=help][u][2f8fc6]ヘルプ[-][/u][/url]へ。\n→ ⇒ ∞ ※ 【大当たり】 ★ ☆ ♪ ～ 齟齬 鷗 𠮷野家 髙橋 AVATAR"
    typed pos=-250,215,0
      + UILabel plain=true align=left color=#4f3d80 fontSize=17 text="[ff0000]灯守り[-]"
  Rows pos=0,200,0
    + UIPanel depth=10 clipSize=520,300 clipOffset=0,-150 softness=0,24
    row pos=0,20,0
      + UISprite atlas=pages sprite=input size=500,80
      face pos=-204,0,0
        + UISprite atlas=pages sprite=moth-face size=64,64
      name pos=-150,0,0
        + UILabel align=left color=#1c1533 text="灯火の蛾"
    row pos=0,-68,0
      + UISprite atlas=pages sprite=input size=500,80
      face pos=-204,0,0
        + UISprite atlas=pages sprite=tsubame-face size=64,64
      name pos=-150,0,0
        + UILabel align=left color=#1c1533 text="夜渡りツバメ ★★★"
    row pos=0,-156,0
      + UISprite atlas=pages sprite=input size=500,80
      face pos=-204,0,0
        + UISprite atlas=pages sprite=golem-face size=64,64
      name pos=-150,0,0
        + UILabel align=left color=#1c1533 text="攻撃力が[d8323f]1.5倍[-]になる"
    row pos=0,-244,0
      + UISprite atlas=pages sprite=input size=500,80
      face pos=-204,0,0
        + UISprite atlas=pages sprite=ram-face size=64,64
      Inner pos=60,0,0
        + UIPanel depth=11 clipSize=200,60 softness=40,0
        name pos=0,0,0
          + UILabel color=#1c1533 text="中の窓は外の窓を出ない"
    row pos=0,-332,0
      + UISprite atlas=pages sprite=input size=500,80
  Faded pos=-150,-260,0
    + UIPanel depth=20 alpha=0.5
    l pos=0,0,0
      + UILabel text="半分 Fade" fontSize=42 outlineWidth=8.4
  Turned pos=160,-260,0 rot=0,0,12
    + UIPanel depth=20
    b pos=0,0,0
      + UISprite atlas=pages sprite=button-normal size=260,88
    l pos=0,4,0
      + UILabel text="はじめる" fontSize=27 outlineWidth=5
  Masked pos=0,-430,0
    + UIPanel depth=20 clipSize=220,250 mask=fumi-full
    b pos=0,0,0
      + UITexture texture=back-battle-stone size=300,532
  Lights
    + UIPanel depth=21
    a pos=220,-430,0
      + UISprite atlas=pages sprite=fx-hit size=160,160 blend=add
    b pos=-220,-430,0
      + UISprite atlas=pages sprite=t-circle size=200,200 blend=add
    sparks pos=220,-430,0
      + UIParticles atlas=pages sprite=pip-on burst=40 speed=160 gravity=0,-200 lifetime=1.2 from=18 to=6 blend=add
  Movie pos=0,-480,0
    + UIPanel depth=22
    lanterns pos=0,0,0
      + MoviePlayer movie=lanterns
